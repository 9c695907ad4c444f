game_module(LINKS boot/configuration boot/constants boot/di boot/lifecycle cloud/requests economy/grants foundation/flows
                  liveops/outreach/presents liveops/placements mainflow/forms persistence/settings
                  ui/languages ui/views/stack ui/views/widgets
            TESTS cloud/client)
