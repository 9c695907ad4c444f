game_module(LINKS board/level boot/di cloud/content cloud/sync engine/assets engine/files engine/node foundation/files foundation/flows)
