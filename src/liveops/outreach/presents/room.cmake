game_module(LINKS boot/di economy/grants foundation/flows persistence/settings persistence/store rewards/core)
