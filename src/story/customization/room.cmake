game_module(LINKS engine/canvas engine/node foundation/records)
