game_module(LINKS boot/di boot/lifecycle engine/node foundation/fibers foundation/log foundation/records foundation/time
                  foundation/values story/characters/model story/cutscenes story/locations)
