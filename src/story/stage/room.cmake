game_module(LINKS boot/lifecycle engine/node foundation/values)
