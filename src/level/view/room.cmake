game_module(LINKS engine/node level/session ui/views/elements)
