game_module(LINKS story/cutscenes)
