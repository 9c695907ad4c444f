game_module(LINKS boot/di foundation/flows story/cutscenes ui/views/stack)
