game_module(LINKS boot/di engine/node foundation/records foundation/values)
