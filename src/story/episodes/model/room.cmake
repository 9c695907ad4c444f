game_module(LINKS boot/di cloud/sync economy/grants engine/node foundation/console foundation/events foundation/fibers
                  foundation/flows foundation/log foundation/records persistence/settings story/customization/core
                  story/locations story/tasks/model)
