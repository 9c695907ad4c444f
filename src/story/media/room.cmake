game_module(LINKS boot/di boot/lifecycle cloud/content engine/assets engine/canvas engine/node engine/sound
                  foundation/console foundation/events foundation/fibers foundation/random foundation/records
                  foundation/text foundation/time level/session persistence/store story/actions story/cutscenes ui/sounds ui/toolkit/input)
