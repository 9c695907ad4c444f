game_module(LINKS boot/configuration boot/di cloud/sync economy/grants engine/input engine/node foundation/events
                  foundation/fibers foundation/flows foundation/records foundation/text level/next liveops/outreach
                  liveops/placements mainflow/forms persistence/store rewards/core support/talk ui/views/stack
            TESTS cloud/client)
