game_module(LINKS boot/di boot/lifecycle cloud/content engine/assets engine/draw engine/node foundation/events
                  foundation/fibers)
