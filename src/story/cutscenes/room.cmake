game_module(LINKS boot/di cloud/content engine/assets engine/canvas engine/files engine/node
                  foundation/console foundation/events foundation/fibers foundation/files foundation/flows
                  foundation/random foundation/records foundation/text foundation/time ui/views/stack)
