game_module(LINKS boot/lifecycle cloud/sync economy/items foundation/console persistence/settings persistence/store)
