game_module(LINKS economy/grants engine/canvas engine/node foundation/records)
