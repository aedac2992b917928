/*
 * Answers an address search in two steps from the fixed list PLACES. The first route returns ids
 * with descriptions, the second turns such an id back into street, number, postal code and city.
 * The id is the position in the list, so reordering PLACES changes what an id stands for.
 */
import { type Area, Refusal, notFound } from '../gateway.ts';

const users = '/pubapi/users/v1/place';
const SHORTEST = 3;
const PLACES = [
  ['Lindenstraße', '12', '10969', 'Berlin'],
  ['Lindenallee', '4', '20259', 'Hamburg'],
  ['Linder Weg', '81', '51147', 'Köln'],
  ['Long Street', '210', '8001', 'Cape Town'],
].map(([street_name, street_number, zip_code, city]) => ({ street_name, street_number, zip_code, city }));

/** A provider of addresses. What is searched for comes in a header, encoded like a part of an address. */
export const places: Area = (app) => {
  const read = (value: string | string[] | undefined) => decodeURIComponent(String(value ?? ''));

  app.get(`${users}/predictions`, ({ headers }) => {
    const search = read(headers['vz-place-input']).toLowerCase();
    if (search.length < SHORTEST) throw new Refusal(400, 'badUserInput');
    // Ids are given before filtering, so that they stay positions in PLACES: a search for "long"
    // finds only Long Street, still as place3.
    const predictions = PLACES.map((place, at) => ({
      place_id: `place${at}`,
      description: `${place.street_name} ${place.street_number}, ${place.zip_code} ${place.city}`,
    }));
    return { data: { predictions: predictions.filter(({ description }) => description.toLowerCase().startsWith(search)) } };
  });
  app.get(`${users}/details`, ({ headers }) => {
    const found = PLACES[Number(read(headers['vz-place-id']).replace('place', ''))];
    if (!found) throw notFound();
    return { data: found };
  });
};
