game_module(LINKS boot/di boot/lifecycle engine/canvas engine/node engine/sound foundation/random
                  foundation/records)
