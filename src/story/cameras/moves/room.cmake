game_module(LINKS boot/di boot/lifecycle engine/draw/cameras engine/motion engine/node foundation/console
                  foundation/events foundation/fibers foundation/log foundation/records foundation/text story/cameras
                  story/cameras/rig story/locations)
