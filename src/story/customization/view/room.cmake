game_module(LINKS boot/di boot/lifecycle engine/assets engine/canvas engine/motion engine/node foundation/events
                  foundation/records story/customization/core story/locations/core story/rendering/textures
                  story/tasks/model story/tasks/view ui/views/canvas ui/views/stack ui/views/widgets/layout
            TESTS ui/views/animations ui/views/widgets)
