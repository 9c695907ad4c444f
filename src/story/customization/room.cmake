game_module(LINKS boot/di engine/canvas engine/node foundation/records)
