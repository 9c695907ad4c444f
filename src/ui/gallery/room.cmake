game_module(LINKS ui/views/widgets ui/toolkit ui/toolkit/languages ui/views/effects)
