game_module(LINKS ui/toolkit ui/toolkit/languages ui/views/masks ui/views/widgets ui/views/widgets/motion ui/views/widgets/texts)
