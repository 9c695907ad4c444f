game_module(LINKS boot/di cloud/accounts foundation/events)
