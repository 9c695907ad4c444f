game_module(LINKS boot/lifecycle engine/canvas engine/draw engine/host engine/node foundation/events foundation/records)
