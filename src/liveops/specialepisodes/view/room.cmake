game_module(LINKS boot/di boot/lifecycle cloud/themes engine/node foundation/flows level/end liveops/specialepisodes
                  story/episodes/view ui/languages ui/views/stack)
