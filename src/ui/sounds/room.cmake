game_module(LINKS engine/node engine/sound foundation/records)
