game_module(LINKS boot/di foundation/records foundation/values)
