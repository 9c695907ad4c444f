game_module(LINKS boot/di boot/lifecycle engine/node foundation/events foundation/fibers foundation/flows
                  foundation/records foundation/values story/customization/choosing story/customization/core
                  story/customization/view story/locations story/locations/core ui/views/widgets
            TESTS engine/canvas persistence/settings story/cameras ui/views/animations ui/views/canvas)
