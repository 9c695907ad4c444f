game_module(LINKS analytics/events boot/di boot/lifecycle engine/models engine/node foundation/console foundation/events
                  foundation/fibers foundation/log foundation/random foundation/records foundation/text foundation/time
                  foundation/values story/characters/model story/cutscenes story/locations
                  story/stage)
