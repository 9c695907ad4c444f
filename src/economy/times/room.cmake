game_module(LINKS boot/di economy/items foundation/text persistence/store)
