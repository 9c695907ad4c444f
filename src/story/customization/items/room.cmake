game_module(LINKS boot/configuration boot/di boot/lifecycle economy/grants engine/canvas engine/motion engine/node
                  foundation/console foundation/events foundation/fibers foundation/flows foundation/records
                  foundation/text persistence/settings rewards/core story/customization story/customization/choosing
                  story/customization/core story/customization/outfits story/customization/view
                  story/rendering/textures ui/languages ui/views/stack
            TESTS economy/items ui/views/animations ui/views/canvas ui/views/widgets)
