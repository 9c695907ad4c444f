game_module(LINKS boot/di engine/canvas engine/draw engine/node foundation/collections foundation/events social/teams)
