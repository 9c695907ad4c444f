game_module(LINKS boot/di economy/items engine/canvas level/next ui/languages ui/views/stack)
