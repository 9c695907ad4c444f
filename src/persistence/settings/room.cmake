game_module(LINKS boot/di cloud/requests persistence/store)
