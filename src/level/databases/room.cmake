game_module(LINKS board/level boot/di cloud/sync engine/files engine/node foundation/files foundation/flows)
