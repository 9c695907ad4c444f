game_module(LINKS boot/configuration boot/di boot/lifecycle boot/restart engine/host engine/input engine/node
                  engine/panels foundation/console foundation/events foundation/fibers foundation/log foundation/text
                  foundation/time level/session)
