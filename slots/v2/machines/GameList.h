// The machines that show something of their own: their namespace defines `build`, which adds the game controller and
// dresses the machine. Machine001 is the example to follow.
GAME(Machine001)
GAME(Machine080)
GAME(Machine081)
GAME(Machine108)
GAME(Machine137)
GAME(Machine147)
GAME(Machine159)
GAME(Machine160)
GAME(Machine161)
GAME(Machine197)
GAME(Machine198)
