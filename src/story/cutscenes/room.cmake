game_module(LINKS boot/di boot/lifecycle cloud/content cloud/sync engine/assets engine/canvas engine/files engine/node
                  foundation/console foundation/events foundation/fibers foundation/files foundation/flows
                  foundation/random foundation/records foundation/text foundation/time foundation/values story/cameras
                  story/customization/core story/episodes/model story/locations ui/views/stack)
