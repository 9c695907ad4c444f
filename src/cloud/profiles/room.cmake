game_module(LINKS boot/lifecycle cloud/accounts engine/assets engine/canvas engine/draw engine/text foundation/fibers
                  foundation/text ui/languages)
