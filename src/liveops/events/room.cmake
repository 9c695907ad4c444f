game_module(LINKS analytics/events boot/configuration boot/di board/model economy/grants foundation/collections foundation/console
                  foundation/fibers foundation/text foundation/types persistence/settings ui/views/tutorials
            TESTS economy/items rewards/core)
