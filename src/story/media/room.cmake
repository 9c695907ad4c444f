game_module(LINKS boot/di boot/lifecycle engine/canvas engine/node engine/sound foundation/events foundation/fibers
                  foundation/random foundation/records persistence/store)
