game_module(LINKS boot/di boot/lifecycle cloud/assets cloud/content engine/assets engine/motion engine/node foundation/fibers foundation/log foundation/records foundation/time
                  foundation/values story/characters/model story/cutscenes story/locations story/props)
