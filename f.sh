show () 
{ 
    wait;
    cd /tmp/bob2;
    a=();
    for l in "$@";
    do
        $P look bob2/l$l /tmp/bob2/$l.png;
        convert $l.png \( -clone 0 -crop 720x720+560+0 +repage \) \( -clone 0 -crop 500x240+30+50 +repage -resize 40% \) -delete 0 -gravity northwest -composite b$l.png;
        a+=(b$l.png);
    done;
    montage "${a[@]}" -tile 3x -geometry +2+2 -background black s.png;
    convert s.png -resize 1900x s.png;
    date +%T
}
