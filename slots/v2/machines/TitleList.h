// Every machine of the newer engine. A new one is a folder and its line here: its namespace defines
// `createEvaluation`, which makes the controller that decides its spins.
TITLE(Machine001)
TITLE(Machine004)
TITLE(Machine145)
TITLE(Machine162)
