game_module(LINKS boot/di engine/draw engine/host engine/panels foundation/console foundation/log
                  story/characters story/locations)
