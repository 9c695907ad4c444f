game_module(LINKS ui/views/widgets engine/assets ui/views/effects)
