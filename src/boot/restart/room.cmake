game_module(LINKS boot/di boot/lifecycle cloud/sync engine/host foundation/flows liveops/placements
                  liveops/outreach ui/toolkit/languages ui/views/stack)
