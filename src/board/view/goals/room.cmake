game_module(LINKS board/view/board engine/assets engine/canvas engine/motion ui/toolkit ui/views/effects)
