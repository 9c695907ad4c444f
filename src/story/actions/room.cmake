game_module(LINKS boot/di foundation/fibers foundation/log foundation/random foundation/records foundation/text
                  story/locations)
