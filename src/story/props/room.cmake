game_module(LINKS boot/di boot/lifecycle cloud/content engine/assets engine/draw/cameras engine/motion engine/node
                  foundation/console foundation/events foundation/fibers foundation/flows foundation/log foundation/records
                  foundation/text foundation/values story/customization/core story/rendering
            TESTS persistence/settings persistence/store ui/views/animations)
