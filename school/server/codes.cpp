#include "school/server/codes.h"
#include "school/server/school.h"
#include <ZXing/BitMatrix.h>
#include <ZXing/MultiFormatWriter.h>

namespace school {

std::string CodeOfStudent(const School& school, const std::string& studentCode)
{
    const std::string link = school.LinkOf(studentCode);
    ZXing::MultiFormatWriter writer(ZXing::BarcodeFormat::QRCode);
    writer.setMargin(4);
    const ZXing::BitMatrix dots = writer.encode(std::wstring(link.begin(), link.end()), 0, 0);
    const std::string side = std::to_string(dots.width());
    std::string picture = "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 " + side + " " + side +
                          "\" shape-rendering=\"crispEdges\"><path fill=\"#fff\" d=\"M0 0h" + side + "v" + side +
                          "H0z\"/><path d=\"";
    for (int y = 0; y < dots.height(); ++y)
        for (int x = 0; x < dots.width(); ++x)
            if (dots.get(x, y))
                picture += "M" + std::to_string(x) + " " + std::to_string(y) + "h1v1h-1z";
    return picture + "\"/></svg>";
}

std::string PageOfCodes(const School& school)
{
    std::string page = "<!doctype html><title>Student codes</title><style>body{font:16px sans-serif;display:grid;"
                       "grid-template-columns:repeat(3,1fr);gap:24px;text-align:center}div{break-inside:avoid;"
                       "border:1px dashed #999;padding:12px}img{width:70%}</style>";
    for (const std::string& code : school.StudentCodes()) {
        std::string names;
        for (const Student& student : school.FindAccount(code).value_or(Account())._students)
            names += (names.empty() ? "" : " · ") + student._name;
        if (names.empty()) // made to be refused
            continue;
        page += "<div><img src=\"codes/" + code + ".svg\"><br><b>" + code + "</b><br>" + names + "</div>";
    }
    return page;
}

}
