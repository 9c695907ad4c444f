game_module(LINKS boot/di boot/lifecycle cloud/content engine/assets engine/canvas engine/draw engine/images engine/node
                  foundation/events foundation/fibers foundation/log foundation/records)
