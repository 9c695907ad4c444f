game_module(LINKS boot/di economy/items foundation/flows ui/toolkit/languages)
