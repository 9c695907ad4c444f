game_module(LINKS boot/configuration boot/di boot/lifecycle cloud/content engine/assets engine/canvas engine/files
                  engine/node foundation/console foundation/events foundation/fibers foundation/files foundation/flows
                  foundation/random foundation/records foundation/text foundation/time foundation/values story/actions
                  story/cameras story/cameras/moves story/customization/core story/episodes/model story/locations
                  ui/views/stack)
