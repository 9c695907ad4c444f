game_module(LINKS engine/files foundation/files foundation/text)
