// Every machine of the newer engine. A new one is a folder and its line here: its name, what it returns to its
// players, how that is proved (by all combinations of stops, or by simulated games where it has features or five
// reels) and the checksum of its mathematics. Its namespace defines `createEvaluation`, which makes the controller of
// its spins.
TITLE(Machine001, 0.9214, Simulated, 6714547480619016302)
TITLE(Machine004, 0.9315, Simulated, 4712304026511511022)
TITLE(Machine080, 0.9368, AllStops, 8736124197390416607)
TITLE(Machine081, 0.9393, Simulated, 8793194620148679690)
TITLE(Machine108, 0.9373, Simulated, 9124203497825697125)
TITLE(Machine137, 0.9368, Simulated, 8173432429870242066)
TITLE(Machine143, 0.9317, Simulated, 11889422131846646024)
TITLE(Machine145, 0.9349, AllStops, 18220640574355086886)
TITLE(Machine146, 0.9337, Simulated, 17893675346288094557)
TITLE(Machine147, 0.9313, Simulated, 13575530573561929725)
TITLE(Machine159, 0.9334, AllStops, 3735563169095388829)
TITLE(Machine160, 0.9318, Simulated, 3362520310768644585)
TITLE(Machine161, 0.9387, Simulated, 11192734370965668286)
TITLE(Machine162, 0.9319, AllStops, 3656060148436627833)
TITLE(Machine171, 0.9322, AllStops, 16806845082200019972)
TITLE(Machine172, 0.9334, AllStops, 3735563169095388829)
TITLE(Machine197, 0.9320, Simulated, 5947556854728814702)
TITLE(Machine198, 0.9310, Simulated, 12682651171326902917)
TITLE(Machine229, 0.9358, AllStops, 17229341448944290307)
