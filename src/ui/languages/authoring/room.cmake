game_module(LINKS engine/assets ui/views/widgets)
