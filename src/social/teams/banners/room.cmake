game_module(LINKS boot/di engine/draw engine/node foundation/collections foundation/events)
