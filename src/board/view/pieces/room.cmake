game_module(LINKS board/view/board engine/canvas ui/sounds ui/toolkit)
