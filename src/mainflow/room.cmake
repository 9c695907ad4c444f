game_module(LINKS boot/di engine/canvas engine/motion foundation/flows story/cutscenes ui/views/stack)
