game_module(LINKS boot/di boot/lifecycle engine/canvas engine/draw/cameras engine/motion foundation/console
                  minigames/frame minigames/frame/view minigames/pins)
