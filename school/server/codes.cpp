#include "school/server/codes.h"
#include "core/extensions/strings.h"
#include "school/server/network.h"
#include "school/server/school.h"
#include <ZXing/BitMatrix.h>
#include <ZXing/MultiFormatWriter.h>
#include <filesystem>

namespace school {

static std::string PictureOf(const std::string& link)
{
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

/// The school's own children; the samples only if there are none.
static std::vector<Account> AccountsToPrint(const School& school)
{
    const std::vector<Account> own = school.WithoutSamples().Accounts();
    return own.empty() ? school.Accounts() : own;
}

static std::string AsHtml(std::string text) { return Replaced(Replaced(std::move(text), "&", "&amp;"), "<", "&lt;"); }

/// For grown-ups, so that they can tell two children of the same name apart.
static std::string FilesOf(const Account& account, const Student& student)
{
    const std::string own = std::filesystem::path(account._file).filename();
    return " <i><br>" + AsHtml(own) + ", " + std::to_string(student._studentId) + ".json</i>";
}

/// Returns advice to print the cards later if the school is only open on this computer. The cards contain the school's
/// address, which will be different in the classroom. The advice itself isn't printed.
static const char* AdviceAt(const School& school)
{
    return HostOf(school._address) != "127.0.0.1"
               ? ""
               : "<i>Print them once the school is open for the classroom (school/README.md): then the tablets' own "
                 "cameras read them, too.</i>";
}

std::string PageOfCodes(const School& school)
{
    std::string page = "<!doctype html><title>Student codes</title><style>body{font:16px sans-serif;display:grid;"
                       "grid-template-columns:repeat(3,1fr);gap:24px;text-align:center}div{break-inside:avoid;"
                       "border:1px dashed #999;padding:12px}svg{width:70%}body>i{grid-column:1/-1}"
                       "@media print{i{display:none}}</style>" +
                       std::string(AdviceAt(school));
    for (const Account& account : AccountsToPrint(school)) {
        std::string names;
        for (const Student& student : account._students)
            names += (names.empty() ? "" : " · ") + AsHtml(student._name) + FilesOf(account, student);
        if (!names.empty()) // some samples have no children, and only serve to try out failing sign-ins
            page += "<div>" + PictureOf(school.LinkOf(account._code)) + "<br><b>" + account._code + "</b><br>" + names +
                    "</div>";
    }
    return page;
}

}
