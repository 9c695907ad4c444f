game_module(LINKS board/level engine/files engine/node foundation/files foundation/log)
