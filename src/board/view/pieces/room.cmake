game_module(LINKS board/view/board engine/canvas ui/flights ui/sounds ui/toolkit)
