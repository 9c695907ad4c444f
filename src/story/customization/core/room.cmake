game_module(LINKS boot/di boot/lifecycle engine/node foundation/events foundation/records persistence/settings)
