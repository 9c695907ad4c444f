game_module(LINKS boot/configuration boot/di economy/grants foundation/fibers foundation/random liveops/ads
                  persistence/store)
