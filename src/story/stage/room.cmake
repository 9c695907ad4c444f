game_module(LINKS boot/di boot/lifecycle engine/node foundation/fibers foundation/records foundation/time
                  foundation/values story/cutscenes)
