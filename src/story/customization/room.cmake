game_module(LINKS boot/di engine/canvas engine/node foundation/events foundation/records story/cutscenes)
