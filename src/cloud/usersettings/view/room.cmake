game_module(LINKS boot/di economy/items engine/canvas level/next ui/toolkit/languages ui/views/stack)
