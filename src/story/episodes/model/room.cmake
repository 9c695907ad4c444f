game_module(LINKS boot/configuration boot/di economy/grants economy/items engine/node foundation/console
                  foundation/events foundation/fibers foundation/flows foundation/log foundation/records
                  persistence/settings story/customization/core story/locations
            TESTS story/tasks/model)
