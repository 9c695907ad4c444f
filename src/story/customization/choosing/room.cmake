game_module(LINKS boot/di boot/lifecycle engine/assets engine/node foundation/console foundation/events foundation/fibers
                  foundation/flows foundation/records foundation/text foundation/values story/cameras
                  story/customization/core story/cutscenes story/episodes/model story/stage ui/views/canvas
                  ui/views/stack)
