game_module(LINKS board/view/board ui/sounds)
