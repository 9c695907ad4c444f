game_module(LINKS boot/configuration boot/di economy/grants engine/node foundation/console foundation/records
                  foundation/text foundation/types persistence/settings story/customization
            TESTS economy/items)
