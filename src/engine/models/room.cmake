game_module(LINKS engine/draw engine/files engine/node foundation/files foundation/log foundation/time)
