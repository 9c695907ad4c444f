game_module(LINKS board/view/goals engine/canvas engine/input engine/motion level/session ui/languages ui/toolkit)
