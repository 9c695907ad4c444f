game_module(LINKS board/level boot/di engine/files engine/node foundation/files foundation/log)
