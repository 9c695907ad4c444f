game_module(LINKS boot/configuration boot/di boot/lifecycle engine/host foundation/flows liveops/outreach
                  liveops/placements ui/languages ui/views/stack)
