// A test that fails is run again by its name, and then has its picture taken. To draw all the others takes a seventh of their time.
(frameElement as HTMLElement).style.opacity = '0';
