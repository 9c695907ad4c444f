game_module(LINKS boot/configuration boot/di economy/grants foundation/events foundation/fibers foundation/flows
                  foundation/random foundation/records rewards/core story/customization/choosing
                  story/customization/core story/customization/items
            TESTS economy/items)
