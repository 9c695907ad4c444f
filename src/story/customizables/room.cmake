game_module(LINKS boot/di engine/draw engine/node foundation/records persistence/device story/customization)
