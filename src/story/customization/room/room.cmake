game_module(LINKS boot/di boot/lifecycle engine/node foundation/events foundation/fibers foundation/flows
                  foundation/records story/customization/choosing story/customization/core story/customization/view
                  story/locations/core ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
